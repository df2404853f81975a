#pragma once

namespace Tovalen {

// Which screens lie around the field, mode by mode. Each layout also sees to it that the next stage finds the screens
// as they were.
struct StageUiOnOffSystem {
  static void OnMainStage();
  static void OnMainStageBoss();
};

}  // namespace Tovalen
