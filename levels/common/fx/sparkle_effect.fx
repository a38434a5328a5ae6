<!-- Something here is worth a closer look: now and then a small star. -->
<fx rate="2.2" life="0.9" speed="6" spread="6.28" size="0.5 0.1" alp="0.9 0" blend="1" res="assets/interface/common/ui_sheet/fx_spark" w="70" h="50"/>
