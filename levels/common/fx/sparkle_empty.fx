<!-- The same without any star, for players who want to search by themselves. -->
<fx rate="0" res="assets/interface/common/ui_sheet/fx_spark"/>
