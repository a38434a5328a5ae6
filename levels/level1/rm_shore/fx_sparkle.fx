<!-- Something small that catches the light. -->
<fx rate="2.2" life="0.8" speed="5" spread="6.28" size="0.05 0.3" alp="1 0" blend="1" res="assets/interface/common/ui_sheet/fx_spark" w="46" h="46"/>
