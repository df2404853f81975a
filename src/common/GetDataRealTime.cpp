#include "common/GetDataRealTime.h"

namespace Tovalen {

RealTimeState GetDataRealTime;

}  // namespace Tovalen
