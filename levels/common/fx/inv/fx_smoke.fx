<!-- What flies with an item on its way to the bar: a small swarm of sparks. -->
<fx rate="40" life="0.5" speed="44" spread="6.28" size="0.34 0.05" alp="0.8 0" blend="1" res="assets/interface/common/ui_sheet/fx_spark" w="14" h="14"/>
