#include "data/tables/StorySTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(StorySTO)

}  // namespace Tovalen
