#include "data/tables/MainMenuSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(MainMenuSTO)

}  // namespace Tovalen
