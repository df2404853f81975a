// An account whose start is gone through step by step.
#pragma once

#include "common/ui/StandardPopups.h"
#include "common/words/GetWord.h"
#include "data/records/ServerRecords.h"
#include "engine/Assets.h"
#include "save/SaveLoadFixture.h"
#include "server/user/UserManager.h"

namespace Tovalen {

class ServerFixture : public SaveLoadFixture {
 protected:
  ServerFixture() { Restart(); }

  // The next run of the game on the same device.
  void Restart() {
    Start("phone");
    user = &UserManager::GetInstance();
    user->OnInit();
    server = &ServerManager::GetInstance();
    services->PublishFile(AssetPath("services/published.json"));
    data->IsDoneLoadUserInfoData = true;
    GetDataRealTime.LanguageUse = SystemLanguage::English;
  }

  // What a step of the start comes to: "goes on", the text of the notice or question that it shows, or "" for silence.
  std::string Follow(const Routine& step, double seconds = 70) {
    for (; seconds > 0 && step.IsRunning(); seconds -= 0.1) {
      Run(0.1);
      for (const AnyScreen* popup :
           {static_cast<const AnyScreen*>(&ChoicePopupUIMgr), static_cast<const AnyScreen*>(&NoticePopupUIMgr)}) {
        if (popup->Get()->IsOpenUI()) return popup->Get()->TextUIDic.at("Set_Description")->GetText();
      }
    }
    return step.IsRunning() ? "" : "goes on";
  }

  UserManager* user = nullptr;
  ServerManager* server = nullptr;
};

}  // namespace Tovalen
