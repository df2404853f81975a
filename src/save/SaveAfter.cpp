#include "save/SaveAfter.h"

#include "save/SaveLoadManager.h"
#include "save/ServerSave.h"

namespace Tovalen {

void SaveAfter::Count(int64_t more) {
  Counted += more;
  if (Counted < Tries) return;
  Counted = 0;
  SaveLoadManager::GetInstance().ServerPlayerDataSaveSys->Save(Why);
}

}  // namespace Tovalen
