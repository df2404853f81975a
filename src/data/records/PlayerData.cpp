#include "data/records/PlayerData.h"

namespace Tovalen {

template std::string ToJson(const PlayerData&);
template std::string ToShortJson(const PlayerData&);
template JsonResult FromJson(std::string_view, PlayerData&);
template bool Equal(const PlayerData&, const PlayerData&);

}  // namespace Tovalen
