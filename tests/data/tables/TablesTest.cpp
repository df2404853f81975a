#include "data/tables/CheckTables.h"

namespace Tovalen {
namespace {

TEST(Tables, OfTheGameFitTogether) {
  for (const std::string& fault : CheckTables()) ADD_FAILURE() << fault;
}

}  // namespace
}  // namespace Tovalen
