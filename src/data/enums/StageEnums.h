// Stages and content modes.
#pragma once

#include "engine/data/NamedEnum.h"

namespace Tovalen {

NAMED_ENUM(StageEnum, None, MainWorld, MainBoss, ClassChallenge, GeneralBoss, InfiniteTower, Dungeon, Wanted, Story,
           Cutscene, AdventureDungeon, CampaignDungeon, CampaignTower, CampaignBoss, HomeTown, WorldBoss,
           MonsterHuntBoss, PvpDuel)
NAMED_ENUM(StageModeEnum, None, Easy, Normal, Hard, Hell, Inferno, Abyss, Nightmare, Apocalypse, Eternal)
NAMED_ENUM(WorldExplorationAreaStateEnum, WaitingDispatch, Dispatching, Complete, Claimed)

}  // namespace Tovalen
