// What lies in mother's satchel: five things to find, three of them asked for at a time.
#pragma once
#include "platform/time/act.hpp"

class BagSearch {
 public:
  void Init();
  void Open();  // its list comes up beside the open satchel; nothing once it is won
  void Hide();
  void PutAway();  // the list's pictures leave the panel
  void Restore();  // as it was when the game was saved
  bool IsRunning() const;

 private:
  void Show();
  void Find(int thing);
  Act RowGoes(int thing);
  void PlaceRows(bool slowly);
};
