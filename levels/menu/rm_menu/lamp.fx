<!-- Sparks that rise from the lamp. --><fx rate="3" life="2.6" speed="16" spread="1.6" size="0.16 0.04" alp="0.9 0" blend="1" res="assets/interface/common/ui_sheet/fx_spark" w="26" h="10"/>
