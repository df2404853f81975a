// The hundred players who live in the stand-in, so that nobody plays alone: assets/services/players.tsv.
//
//   for (const Inhabitant& person : Inhabitants::All()) Greet(person.Name, Inhabitants::StageOf(person, now));
//
// How far each has come follows from the clock alone: nothing is stored, nothing has to catch up, and one overtakes them and
// is overtaken.
#pragma once

#include "engine/DateTime.h"

namespace Tovalen {

struct Inhabitant {
  std::string PlayFabId;  // like that of any other player
  std::string Name;
  std::string Language;  // English, Korean, Japanese, ChineseCN, ChineseTW, Vietnamese
  std::string Costume, Weapon;  // keys of the items
  std::string Avatar;  // both, as the public profile tells them
  double Pace = 1;  // of the one who plays most
  double Days = 1;  // after so many a life begins anew, so that there is always somebody near everyone
  double Offset = 0;  // days, by which the lives are shifted against each other
};

struct Inhabitants {
  static const std::vector<Inhabitant>& All();
  static const Inhabitant* Find(std::string_view playFabId);  // null: it is a real player

  static int StageOf(const Inhabitant& person, DateTime now);  // from 1
  static int ValueOn(std::string_view board, const Inhabitant& person, DateTime now);  // "Tower"; 0: not on it

  // How somebody at that stage fights, as the game itself has recorded it: the document that players publish.
  static std::string SnapshotOf(const Inhabitant& person, DateTime now);
};

}  // namespace Tovalen
