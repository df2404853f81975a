// Draws that cost nothing and come back with time: gear, and the slot machine beside the partners.
#pragma once

#include "common/PointPool.h"
#include "data/records/ItemRecords.h"

namespace Tovalen {

struct ItemGachaEquipmentFreeSystem {
  static void OnStartFirstEquipmentFreeGacha();  // a new player has some at once
  static void OnCheckEquipmentFreeGachaCharge();
  static int64_t GetCurrentPoint();
  static bool IsPossibleGachaPlay();
  static double GetRemainChargeSeconds();  // until the next one; 0: full
  static bool IsFull() { return IsPossibleGachaPlay() && GetRemainChargeSeconds() <= 0; }
  static void OnSetPointUse(int64_t points);
};

struct ItemGachaSlotMachineSystem {
  static void OnFirstStartSlotMachine();
  static void OnCheckSlotMachineCharge();
  static int64_t GetCurrentPoint();
  static bool IsSlotMachinePointEnough() { return GetCurrentPoint() > 0; }
  static double GetRemainChargeSeconds();
  static bool OnSetUsePoint();  // false: there is none

  static std::string GetPickUpSlotKey();
  static ItemInventoryStruct GetPickUpSlotKeyToItemData(std::string_view slotKey);  // gold as the stage pays it
};

}  // namespace Tovalen
