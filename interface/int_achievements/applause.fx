<fx rate="14" life="1.1" speed="55" spread="6.28" size="0.3 0.05" alp="1 0" blend="1" res="assets/interface/common/ui_sheet/fx_spark" w="50" h="50" count="26" gravity="40"/>
