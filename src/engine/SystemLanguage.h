// The languages that a device can be set to, as far as the game knows them.
#pragma once

#include "engine/data/NamedEnum.h"

namespace Tovalen {

NAMED_ENUM(SystemLanguage, Chinese = 6, English = 10, Japanese = 22, Korean = 23, Spanish = 34, Vietnamese = 39,
           ChineseSimplified = 40, ChineseTraditional = 41, Unknown = 43)

}  // namespace Tovalen
