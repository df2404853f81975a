#include "data/tables/GeneralBossSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(GeneralBossSTO)

}  // namespace Tovalen
