<!-- The salt glitters on the glass. --><fx rate="4" life="1.1" speed="2" spread="6.28" size="0.05 0.24" alp="0.9 0" blend="1" res="assets/interface/common/ui_sheet/fx_spark" w="220" h="220"/>
