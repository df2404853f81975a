// Files that the operators have published since the build, such as the tables of another season. They are fetched before
// play, and stand before the build's own from then on. A flow that is started again begins anew.
#pragma once

#include "engine/data/NamedEnum.h"
#include "engine/loop/Routine.h"
#include "engine/scene/Singleton.h"

namespace Tovalen {

class LoadingUIManager;

// What is fetched together.
NAMED_ENUM(AddressableLabelEnum, STO, Remote)

struct LoadResultStruct {
  bool IsComplete = false;
  bool IsFail = false;
  bool IsNew = false;  // the device had to fetch something, or to give something back
  std::string Error;
};

class AddressableDownloadSizeSystem {
 public:
  Routine OnWaitGetDownloadSize(AddressableLabelEnum label);
  int64_t DownloadSize = 0;  // bytes that the device still lacks
  LoadResultStruct LoadResult;

 private:
  Routine Ask(AddressableLabelEnum label);
  Routine downHandle;
};

class AddressableDownloadSystem {
 public:
  Routine OnStartAssetDownLoad(AddressableLabelEnum label);
  bool IsRunning() const { return loadingHandle.IsRunning(); }
  float DownloadPercent = 0;  // 0 to 1
  LoadResultStruct LoadResult;

 private:
  Routine Load(AddressableLabelEnum label);
  Routine loadingHandle;
};

// The tables, without a question.
class AddressableStartLoadingSystem {
 public:
  Routine OnStartLoad(LoadingUIManager& loading);
  LoadResultStruct LoadResult;

 private:
  Routine Load(LoadingUIManager& loading);
  Routine loadHandle;
};

// All else. The player is asked before much is fetched, and the gauge shows how much has come.
class AddressableRemoteLoadingSystem {
 public:
  Routine OnStartLoad(LoadingUIManager& loading);
  LoadResultStruct LoadResult;

 private:
  Routine Load(LoadingUIManager& loading);
  Routine loadHandle;
};

// What to tell the player when that fails: the texts of the game may be among what is missing.
struct AddressableFailedSystem {
  struct Texts {
    std::string_view Message, Button;
  };
  static Texts GetFailedMessage();
};

// A start that fails with files that came later notes it on the device. Those of the rest of that day do without them,
// unless something else has come: a layout that can't be read would keep everybody out.
struct AddressableFaultSystem {
  static bool IsNoted();
  static void OnNote();
  static void OnForget();
};

class AddressableManager : public Singleton<AddressableManager> {
 public:
  void OnInit();

  // Ends when the game can go on. What can't be asked for is left for the next start.
  Routine OnFetchAll(LoadingUIManager& loading);
  bool IsAnythingNew() const { return StartLoadingSys->LoadResult.IsNew || RemoteLoadingSys->LoadResult.IsNew; }

  std::unique_ptr<AddressableStartLoadingSystem> StartLoadingSys;
  std::unique_ptr<AddressableDownloadSizeSystem> DownloadSizeSys;
  std::unique_ptr<AddressableDownloadSystem> DownloadSys;
  std::unique_ptr<AddressableRemoteLoadingSystem> RemoteLoadingSys;
};

}  // namespace Tovalen
