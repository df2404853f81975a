// What makes a hero stronger who was beaten: where it waits and what to press on the way, by what the red dots know. Once all
// is raised, what passes the time until there is gold again.
#pragma once

namespace Tovalen {

enum class ItemTypeEnum : int32_t;

struct GrowthWay {
  std::function<bool()> IsPossible;
  std::vector<std::string> Touches;  // rows of GuideQuestSTO.GuideTouchDic
  bool IsAtHomeOnly = false;  // a fight hides the way there
  bool TakesDiamonds = false;
  std::string Place;  // a text that names it, for who doesn't know why he is led there
};

struct GrowthWays {
  // The first that is possible now. None: nothing is left.
  static const GrowthWay* Next();
  static const GrowthWay* NextWithoutDiamonds();
  static const GrowthWay* NextBeforeLeavingHome();  // what bosses would keep the player from for a day
  static const GrowthWay* NextPastime();
  // Between bosses who fall by themselves: what can be done beside them, and what is worth a way off the ladder.
  static const GrowthWay* NextWhileClimbing();
  static const GrowthWay* NextOuting();

  static bool IsToEnchant(ItemTypeEnum kind, int levels = 1);

  // A quest of the guide asks for the first daily quest, which must still be there then. Until that one the guide has a pace
  // of its own.
  static bool IsPastFirstDailyQuest();
};

}  // namespace Tovalen
