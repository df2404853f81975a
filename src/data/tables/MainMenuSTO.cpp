#include "data/tables/MainMenuSTO.h"

#include "data/enums/ServerEnums.h"
#include "data/tables/Table.h"
#include "engine/ui/scenes/SceneFile.h"

namespace Tovalen {

DEFINE_TABLE(MainMenuSTO)

void MainMenuSTO::OnCheck(TableCheck& check) const {
  const std::vector<std::string> scenes = AllScenes();
  for (const auto& [key, entry] : MainMenuInfoDic) {
    check.Expect(entry.Scene.empty() || std::ranges::find(scenes, entry.Scene) != scenes.end(),
                 {"MainMenuInfoDic", key, "Scene"}, "is no file of the scenes");
    check.Expect(entry.Feature_Gate.empty() || ValueOf<FeatureGateEnum>(entry.Feature_Gate),
                 {"MainMenuInfoDic", key, "Feature_Gate"}, "is none of FeatureGateEnum");
  }
}

}  // namespace Tovalen
