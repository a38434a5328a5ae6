<!-- The sun's path on the water. -->
<fx rate="7" life="0.9" speed="2" spread="6.28" size="0.05 0.22" alp="0.9 0" blend="1" res="assets/interface/common/ui_sheet/fx_spark" w="56" h="44"/>
