<!-- The trail of an item on its way to the bar. -->
<fx rate="45" life="0.5" speed="16" spread="6.28" size="0.7 0.2" alp="0.7 0" blend="1" res="assets/interface/common/ui_sheet/fx_smoke" w="26" h="26"/>
