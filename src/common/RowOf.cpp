#include "common/RowOf.h"

#include "common/CustomLog.h"

namespace Tovalen {

void TellMissingRow(std::string_view fault, std::string_view key) {
  CustomLog::ErrorStop(std::string(fault).append(key));
}

}  // namespace Tovalen
