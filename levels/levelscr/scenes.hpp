// Every search and puzzle scene that can be played again, in the order of the replay room's slides.
#pragma once
#include <string>

struct ReplayScene {
  std::string scene, chapter;
};

inline const ReplayScene REPLAY_SCENES[] = {
    {"ho_bookroom", "level1"},        {"ho_cabinetal", "level1"},
    {"ho_darkgrotto", "level1"},      {"ho_differences", "level2"},
    {"ho_ofcaptain", "levelext"},     {"ho_ofcarts", "level3"},
    {"ho_ofcave", "level3"},          {"ho_ofchest", "level2"},
    {"ho_offireplace", "level2"},     {"ho_ofhold", "levelext"},
    {"ho_ofhollow", "levelext"},      {"ho_ofroom", "levelext"},
    {"ho_ofshopwindow", "level3"},    {"ho_ofstoreroom", "level2"},
    {"ho_secretroom", "level3"},      {"ho_wheelhouse", "level1"},
    {"mg_carts", "level1"},           {"mg_entrering", "level3"},
    {"mg_fightwithknight", "level2"}, {"mg_fightwithpirate", "levelext"},
    {"mg_figured", "level1"},         {"mg_floor", "level2"},
    {"mg_journey", "level3"},         {"mg_ofchest_ext", "levelext"},
    {"mg_ofleaves", "level2"},        {"mg_oflighthouse", "levelext"},
    {"mg_ofwatch", "levelext"},       {"mg_removingcurse", "level3"},
    {"mg_swimin", "level1"},
};
