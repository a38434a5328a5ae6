<!-- The stars that rise from it. -->
<fx rate="11" life="1.7" speed="14" spread="1.4" size="0.34 0.06" alp="1 0" blend="1" res="assets/interface/common/ui_sheet/fx_spark" w="96" h="110"/>
