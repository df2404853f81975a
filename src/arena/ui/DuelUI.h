// A duel that has been judged is watched here, blow by blow: both heroes, their friends at their backs, and whose damage is
// greater. Nothing in it changes what was judged.
#pragma once

#include "common/ui/Screen.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

namespace BattleBarUI {
class NewTimerMonitorUISystem;
}
class Burst;
class ClipPlayer;
class FighterView;
struct AvatarLook;
struct EventArenaDuelHitTimelineEntry;
struct EventArenaDuelJudgeResult;

class DuelUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Exit)
  WIDGETS(TextEnum, Set_Count_Down, Set_Other_Damage, Set_Other_Nickname, Set_Player_Damage, Set_Player_Nickname)
  WIDGETS(ImageEnum, Set_Other_Class, Set_Player_Class, Set_Player_Damage_Slider, Set_Player_Damage_Slider_White,
          Set_Timer_Slider)
  WIDGETS(WindowEnum, Window_Main, Window_Timer)
  WIDGETS(GetObjectEnum, Get_Dusk, Get_Face_Other, Get_Face_Player, Get_Foe_1, Get_Foe_2, Get_Foe_3, Get_Foe_4,
          Get_Foe_5, Get_Friend_1, Get_Friend_2, Get_Friend_3, Get_Friend_4, Get_Friend_5, Get_Hero, Get_Light_Other,
          Get_Light_Player, Get_Rival, Get_Snore_Other, Get_Snore_Player)

  DuelUIManager();
  ~DuelUIManager() override;

  void OnInit();
  Routine Play();  // the last duel of the arena, its result, and the way home
  void OnCloseUI();

 private:
  using Hit = EventArenaDuelHitTimelineEntry;

  // One of the two heroes, and where it is seen that he was hit.
  struct Side {
    Object* Body = nullptr;
    FighterView* Figure = nullptr;
    ClipPlayer* Clips = nullptr;
    std::vector<Object*> Friends;
    Object* Numbers = nullptr;
    Burst *Swing = nullptr, *Blow = nullptr, *Sparks = nullptr, *Skill = nullptr;
    Object* Bullet = nullptr;  // that flies to him
    float SideOfRing = -1;
    float Speed = 1;
    std::string Weapon;
    double Damage = 0;  // that he has dealt
  };

  void Dress(Side& side, Object& face, const AvatarLook& look, const std::vector<std::string>& partnerKeys);
  Routine Enter();
  Routine Replay(const EventArenaDuelJudgeResult* duel);
  Routine Strike(Side* striker, Side* struck, Hit hit);
  void ShowNight(const Side* winner);
  Routine Cheer(const Side* winner);
  static void ShowNumber(Object& numbers, const Hit& hit);
  void ShowShares(double seconds);
  void OnSkipReplay();

  Side mine, other;
  std::unique_ptr<BattleBarUI::NewTimerMonitorUISystem> timerView;
  Routine replaying;
  bool isOver = false;
};

extern Screen<DuelUIManager> DuelUIMgr;

}  // namespace Tovalen
