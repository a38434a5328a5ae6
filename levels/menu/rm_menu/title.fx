<!-- Light that runs over the title. --><fx rate="2.2" life="1.2" speed="3" spread="6.28" size="0.05 0.4" alp="0.9 0" blend="1" res="assets/interface/common/ui_sheet/fx_spark" w="480" h="60"/>
