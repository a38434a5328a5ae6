// A phone's back key.
#pragma once

void AndroidBackPressed();
void EnableAndroidBackButton(bool on);  // every level starts with it on
