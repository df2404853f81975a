// The settings that stay on the device, whoever plays and on whatever server.
#pragma once

#include "data/enums/ServerEnums.h"

namespace Tovalen {

enum class AudioMixerEnum : int32_t;
class Preferences;

// Hours of the day in which no notification comes.
struct PushDND {
  bool IsDND = false;
  int StartHour = 23;
  int EndHour = 8;
};

// What the player may refuse at any time.
NAMED_ENUM(ConsentEnum, Statistics, Ads)

// Knows the key of each setting and what it is when nothing was chosen yet. Changes are written at once, beside the
// game.
class PlayerPrefsSystem {
 public:
  explicit PlayerPrefsSystem(Preferences& device) : device(device) {}

  // --- Sign-in ---
  void OnSetLoginCompleteByGoogle() { SetLoginComplete(LoginEnum::Google); }
  void OnSetLoginCompleteByApple() { SetLoginComplete(LoginEnum::Apple); }
  void OnSetLoginCompleteByGuest() { SetLoginComplete(LoginEnum::Guest); }
  std::string GetLoginTypeStringOrDefault() const;  // signs in by itself at the next start; empty: it asks

  // The last sign-in is shown on the login screen, also after the device's settings were wiped.
  void OnSetLastLoginTypeForNotice(LoginEnum type);
  std::string GetLastLoginTypeForNoticeOrEmpty() const;
  void OnEnsureLastLoginTypeForNoticeFromAutoLoginIfEmpty(LoginEnum autoLoginType);
  void OnRestoreLastLoginTypeForNoticeAfterDeleteAll(const std::string& backedUp);

  // --- What the player agreed to ---
  bool GetTermsAgreeIntBool() const;
  void OnSetTermsAgree();
  bool GetPushAgree() const;
  bool IsPushAnswered() const;  // the player has said yes or no
  void OnSetPushAgree(bool isAgreed);
  bool HasConsent(ConsentEnum what) const;
  void OnSetConsent(ConsentEnum what, bool isGiven);
  PushDND GetPushDND() const;
  void OnSetPushDND(const PushDND& hours);

  // --- Volumes in decibels: one for the music, one for all others ---
  float OnGetSoundVolume(AudioMixerEnum group) const;
  void OnSetSoundVolume(AudioMixerEnum group, float decibels);

  // --- The last game ---
  int GetLastConnectServerNo() const;  // 0: none yet
  void OnSetLastConnectServerNo(int serverNo);
  std::string GetDisplayName() const;
  void OnSetDisplayName(const std::string& nickname);

 private:
  void SetLoginComplete(LoginEnum type);

  Preferences& device;
};

}  // namespace Tovalen
