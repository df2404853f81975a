#include "data/tables/MissionQuestSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(MissionQuestSTO)

}  // namespace Tovalen
