<!-- The same on the lower edge, where it leads back. -->
<fx rate="8" life="2.4" speed="9" spread="1.6" size="0.16 0.05" alp="1 0" blend="1" res="assets/interface/common/ui_sheet/fx_spark" w="280" h="70"/>
