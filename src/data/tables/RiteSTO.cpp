#include "data/tables/RiteSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(RiteSTO)

}  // namespace Tovalen
