#include "data/tables/MonthlyDungeonSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(MonthlyDungeonSTO)

}  // namespace Tovalen
