// Map, guide, pet and the close-ups of compound items.
#pragma once
#include <functional>
#include <optional>
#include <string>
#include <string_view>

void MapShow();
void StrategyGuideShow(std::optional<int> page = {});  // without one, the page last read

// The close-up of an item that holds other things, "inv_bag". What happens in one is said by its chapter's items.
struct CloseUpHooks {
  std::function<void()> PreOpen{}, Open{}, PreClose{}, Close{};
  std::function<void()> Finish{};  // the player closed it: what is complete comes out by itself
};
void DefineCloseUp(std::string_view item, CloseUpHooks hooks);  // "bag"
bool ShowDeployInv(std::string_view item);                      // false when one was open: that closes instead
void HideDeployInv();                                           // what is complete in it is handed over
void DeployInvHide();                                           // it closes as it is
std::string GetCurrentInv();                                    // "deploy_inv_bag" while it is on screen, else ""
std::string GetCurrentInvName();                                // the same while it opens and closes too
std::string PlaceOnTop();                                       // the close-up, zone or room in which one acts

// The pet is carried onto the scene like an item. Rooms test PET_USE_OBJ against their targets.
inline constexpr std::string_view PET_USE_OBJ = "obj_int_pet_use";
void PetAsk(std::function<void(bool yes)> answered);  // whether it comes along; the choice is kept for the story
bool HasPet();
void PetAdd(std::string_view pet, std::string_view style);  // "cat"; "lock": shown, not yet ours; "normal"
void PetSetStyle(std::string_view style);
void PetInput(bool on, bool only_body = false);
void PetActive(bool on);                     // off: nothing of it is seen
void PetFuncUse(std::function<bool()> use);  // what a drop does; false when no room took it
void PetFly(std::function<void()> end);      // it leaves for a job
void PetReturn(std::function<void()> end = {});
void PetDoNotDrop();                              // it opened a zone and stays in hand
void PetSignal();                                 // it could help here
std::string PetGetHintObj(std::string_view pet);  // what the hint points at
void PetDisturbed(std::function<void()> end);     // the signal in any style; in hand or signalling, nothing comes of it
std::string GetCurrentPet();
bool IsGetPet();  // it is in hand
// What a press on a pet does in place of taking it in hand, and back again.
void SetCustomFunc(std::string_view pet, std::string_view style, std::function<void()> press);
void SetDefFunc(std::string_view pet, std::string_view style);

std::string GetCurrentComplexInv();
void ComplexInvShow(std::string_view item);
void ComplexInvHide();
