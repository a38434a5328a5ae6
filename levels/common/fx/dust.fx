<!-- Where one has pressed in a search and found nothing. -->
<fx rate="40" life="0.4" speed="45" spread="6.28" size="0.5 1.1" alp="0.4 0" res="assets/interface/common/ui_sheet/fx_smoke" w="8" h="8"/>
