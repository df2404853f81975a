#include "data/tables/CollectionSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(CollectionSTO)

}  // namespace Tovalen
