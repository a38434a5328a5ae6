<!-- Dust in the light that falls on a gate. -->
<fx rate="5" life="2.2" speed="7" spread="1.6" size="0.16 0.05" alp="1 0" blend="1" res="assets/interface/common/ui_sheet/fx_spark" w="90" h="90"/>
