<!-- Fireflies in the thicket's dark mouth. -->
<fx rate="1.4" life="4" speed="9" spread="6.28" size="0.12 0.08" alp="0.7 0" blend="1" res="assets/interface/common/ui_sheet/fx_glow" w="80" h="120"/>
