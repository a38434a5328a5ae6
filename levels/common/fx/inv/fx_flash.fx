<!-- A picked thing turns into an item: a burst of sparks. -->
<fx rate="200" count="22" life="0.55" speed="110" spread="6.28" size="0.5 0.05" alp="1 0" blend="1" res="assets/interface/common/ui_sheet/fx_spark" w="20" h="20"/>
