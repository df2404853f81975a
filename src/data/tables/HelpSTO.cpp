#include "data/tables/HelpSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(HelpSTO)

}  // namespace Tovalen
