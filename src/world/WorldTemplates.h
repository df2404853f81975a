// What the pools make fighters, their bars and drops from. Before PoolManager starts.
#pragma once

#include "engine/scene/Template.h"

namespace Tovalen {

void AddWorldTemplates(TemplateDic& templates);

}  // namespace Tovalen
