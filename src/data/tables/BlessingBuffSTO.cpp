#include "data/tables/BlessingBuffSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(BlessingBuffSTO)

}  // namespace Tovalen
