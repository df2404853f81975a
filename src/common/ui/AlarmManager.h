// Marks lead the player to what can be done: from the entry of the menu over the tab to the button. What a feature
// tells of its own is one line for each dot, at its start:
//
//   AlarmManager::LightWhile(NewIconObjectEnum::Quest_Daily_Tab, &IsSomethingToClaim, DotFor::Gift);
//   AlarmManager::LightWhile(NewIconObjectEnum::Partner_Level_Up, &IsPossibleLevelUpgrade);
//   AlarmManager::LightWithAny(NewIconObjectEnum::QuestButton, {NewIconObjectEnum::Quest_Daily_Tab, ...});
//
// A gift, free to fetch, is a red dot until it is fetched. Of all else a small green arrow tells once: after a tap it keeps
// quiet until its question was answered with "no", a new day begins, the class rises or the player comes back from a rest.
//
// Entries of the menus have a place for theirs, MainMenuSTO names it. Any other stands in the layout, on its button:
//
//   <button name="Tab_Daily" style="tab"><text .../><dot name="Dot_Quest_Daily_Tab"/></button>
//
// The questions are asked by themselves: whenever the player did something, at every start of a stage and each minute,
// a few in one frame. They have to be cheap and change nothing.
#pragma once

#include "common/open/Lock.h"
#include "data/enums/AlarmEnums.h"
#include "engine/scene/Singleton.h"

namespace Tovalen {

class AlarmManager : public Singleton<AlarmManager> {
 public:
  using Question = std::function<bool()>;

  // Each call adds a reason, so that several features can light one dot.
  static void LightWhile(NewIconObjectEnum dot, Question isDue, DotFor what = DotFor::Chance);
  static void LightWithAny(NewIconObjectEnum dot, std::vector<NewIconObjectEnum> others);  // to which it leads

  // Not before this place is open to the player, whatever the reasons. Nor does it light others then.
  static void DarkUntilOpen(NewIconObjectEnum dot, const Lock& lock);

  // Of these only the first shows that is lit, and the next one once it was seen. Gifts don't wait.
  static void OneAfterTheOther(const std::vector<NewIconObjectEnum>& dots);

  static bool IsOn(NewIconObjectEnum dot);
  static bool IsDue(NewIconObjectEnum dot);  // also when the player has seen it

  // What is seen of it now: a gift outshines a chance. None: it is dark.
  static std::optional<DotFor> ShownFor(NewIconObjectEnum dot);
  static void ShowMark(Object& mark, std::optional<DotFor> what);  // in a slot, which has no place of its own

  // Something new is there, or the last of it is gone: for what should be seen at once.
  static void OnCheck(NewIconObjectEnum dot);

  // For what no question can tell. A dot with a question soon follows that again.
  static void OnShow(NewIconObjectEnum dot);

  // The button was tapped: the player has seen its dot. Dots on a button that does the thing itself stay.
  static void OnTouch(NewIconObjectEnum dot);

  static void OnTellAgain();  // what was seen is news once more
  static void OnSomethingChanged();  // all questions are asked again
  static void OnMinute();  // the same, unless they were asked lately

  // Where the dot is shown, and hidden again. Its first place stays its own for as long as that exists.
  static void OnAddPlace(NewIconObjectEnum dot, Object& place);

  AlarmManager();
  void OnFrame() override;

 private:
  struct Reason {
    Question IsDue;
    DotFor What;
    bool IsSeen = false;
  };
  struct Dot {
    std::vector<Reason> Reasons;
    Lock Closed;
    std::vector<NewIconObjectEnum> Earlier;  // while one of them is on, this one waits
    Ref<Object> Place;
    bool IsOn = false;
    DotFor Shown = DotFor::Chance;

    bool IsDue(DotFor what) const;
    bool IsWaiting() const;
    void OnSeen();
    void Forget();  // that it was seen
    void Ask();
    void Set(bool isOn);
  };

  static Dot& Of(NewIconObjectEnum dot) { return GetInstance().dots[static_cast<size_t>(dot)]; }

  std::vector<Dot> dots;  // by value of the enumeration
  size_t next = 0;
  size_t due = 0;  // so many are still to be asked, from the next one on and round again
  double changedAt = 0;  // real time
};

}  // namespace Tovalen
