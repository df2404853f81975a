// What the buttons around the field open. Each is a row of MainMenuSTO, which names the screen; as soon as
// that exists, the entry opens it. What a feature tells of its entry is one line at its start:
//
//   MenuEntrySystem::ShowWhile("Event_Exchange", &ExchangeCheckSystem::IsMainIconVisible);
//   MenuEntrySystem::DotWhile("Button_Honor", &HonorCheckSystem::HasAvailableHonor, DotFor::Gift);  // see AlarmManager.h
#pragma once

#include "common/open/Lock.h"
#include "common/ui/SlotList.h"
#include "data/tables/MainMenuSTO.h"

namespace Tovalen {

class MenuEntrySystem {
 public:
  using Question = bool (*)();

  static void ShowWhile(std::string_view key, Question isShown);  // asked again and again while the menu is shown
  static void DotWhile(std::string_view key, Question isDue, DotFor what = DotFor::Chance);  // the dot of its row
  static void OpenBy(std::string_view key, void (*open)());  // at some place within the screen

  static void SignsBy(std::string_view key, LiveText (*signs)());  // on its picture: what runs there at the moment

  static bool IsShown(std::string_view key);
  static std::optional<DotFor> MarkOf(std::string_view key);  // never while the entry is locked
  static std::optional<DotFor> MarkOf(MainMenuShowEnum place);  // the most important one in it
  // The dot leads there. What is told elsewhere, too, doesn't light it.
  static void LightWithAnyOf(MainMenuShowEnum place, NewIconObjectEnum dot,
                             const std::set<NewIconObjectEnum>& toldElsewhere = {});
  static bool IsOpen(std::string_view key);  // its screen
  static LiveText CaptionOf(std::string_view key);
  static LiveText SignsOf(std::string_view key);
  static Lock LockOf(std::string_view key);

  // Closes what the player has open, and opens the entry's screen, unless that was it. What the menu window opens lies on
  // top of it, and leads back there.
  static void OnGo(std::string_view key, std::string_view tab = "");  // one of the screen's own; blank: as it opens

 private:
  static inline Dic<std::string, Question> shownWhile;
  static inline Dic<std::string, void (*)()> openBy;
  static inline Dic<std::string, LiveText (*)()> signsBy;
};

// One entry, in whatever template the place has for it.
class MenuEntryUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Go)
  WIDGETS(TextEnum, Set_Name)
  WIDGETS(ImageEnum, Set_Icon)
  WIDGETS(GetObjectEnum, Get_Lock, Get_Dot)

  void OnUpdateUI(const std::string& menuKey);

 private:
  void ShowPostcard(const std::string& scene);
  void OnGoButtonClick() { MenuEntrySystem::OnGo(key); }

  struct Looks {
    bool IsLocked = false, IsOpen = false, IsChiming = false;
    std::optional<DotFor> Mark;
    friend bool operator==(const Looks&, const Looks&) = default;
  };
  void Show(const Looks& looks);

  std::string key;
  const MainMenuInfo* entry = nullptr;
  Lock lock;
  Looks shown;
  Object* postcard = nullptr;  // only where the template has one
  Object* signs = nullptr;  // the same
};

// All entries of one place, kept true while they are seen.
class MenuEntryList {
 public:
  void Make(std::string_view slotTemplate, Object& parent, MainMenuShowEnum place);

 private:
  void OnRefresh();

  MainMenuShowEnum place{};
  SlotList<MenuEntryUIEntity, std::string> slots;
};

}  // namespace Tovalen
