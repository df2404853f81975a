#include "data/tables/StringFilterSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(StringFilterSTO)

}  // namespace Tovalen
