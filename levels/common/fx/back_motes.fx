<!-- The same along the whole lower edge, which leads back. -->
<fx rate="30" life="2.4" speed="9" spread="1.6" size="0.16 0.05" alp="1 0" blend="1" res="assets/interface/common/ui_sheet/fx_spark" w="1340" h="70"/>
