<!-- A way into a search: a slow sea-green shine. -->
<fx rate="1.2" life="3.4" speed="4" size="1.3 1.9" alp="0.55 0" blend="1" res="assets/interface/common/ui_sheet/fx_glass" w="30" h="40"/>
