<!-- Sparks that show only inside the shape of a found thing. -->
<fx rate="90" count="80" life="0.7" speed="26" spread="6.28" size="0.45 0.1" alp="1 0" blend="1" res="assets/interface/common/ui_sheet/fx_spark" w="130" h="130"/>
