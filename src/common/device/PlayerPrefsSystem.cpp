#include "common/device/PlayerPrefsSystem.h"

#include "common/sound/SoundVolume.h"
#include "engine/storage/Preferences.h"

namespace Tovalen {
namespace {

std::string KeyOf(ConsentEnum what) {
  return "Consent" + std::string(NameOf(what));
}

const char* VolumeKeyOf(AudioMixerEnum group) {
  return group == AudioMixerEnum::BGMVolume ? "BGMVolumeFloat" : "SFXVolumeFloat";
}

}  // namespace

void PlayerPrefsSystem::SetLoginComplete(LoginEnum type) {
  device.SetString("AutoLoginType", std::string(NameOf(type)));
  OnSetLastLoginTypeForNotice(type);
}

std::string PlayerPrefsSystem::GetLoginTypeStringOrDefault() const {
  return device.GetString("AutoLoginType");
}

void PlayerPrefsSystem::OnSetLastLoginTypeForNotice(LoginEnum type) {
  device.SetString("LastLoginTypeForNotice", std::string(NameOf(type)));
}

std::string PlayerPrefsSystem::GetLastLoginTypeForNoticeOrEmpty() const {
  return device.GetString("LastLoginTypeForNotice");
}

void PlayerPrefsSystem::OnEnsureLastLoginTypeForNoticeFromAutoLoginIfEmpty(LoginEnum autoLoginType) {
  if (autoLoginType == LoginEnum::None || !GetLastLoginTypeForNoticeOrEmpty().empty()) return;
  OnSetLastLoginTypeForNotice(autoLoginType);
}

void PlayerPrefsSystem::OnRestoreLastLoginTypeForNoticeAfterDeleteAll(const std::string& backedUp) {
  if (!backedUp.empty()) device.SetString("LastLoginTypeForNotice", backedUp);
}

bool PlayerPrefsSystem::GetTermsAgreeIntBool() const {
  return device.GetInt("TermsAgreeIntBool") == 1;
}

void PlayerPrefsSystem::OnSetTermsAgree() {
  device.SetInt("TermsAgreeIntBool", 1);
}

bool PlayerPrefsSystem::GetPushAgree() const {
  return device.GetInt("PushAgreeIntBool") != 0;
}

bool PlayerPrefsSystem::IsPushAnswered() const {
  return device.Has("PushAgreeIntBool");
}

void PlayerPrefsSystem::OnSetPushAgree(bool isAgreed) {
  device.SetInt("PushAgreeIntBool", isAgreed);
}

bool PlayerPrefsSystem::HasConsent(ConsentEnum what) const {
  return device.GetInt(KeyOf(what), 1) != 0;
}

void PlayerPrefsSystem::OnSetConsent(ConsentEnum what, bool isGiven) {
  device.SetInt(KeyOf(what), isGiven);
}

PushDND PlayerPrefsSystem::GetPushDND() const {
  if (!device.Has("PushDND")) return {};
  return {device.GetInt("PushDND") == 1, device.GetInt("PushDNDStart"), device.GetInt("PushDNDEnd")};
}

void PlayerPrefsSystem::OnSetPushDND(const PushDND& hours) {
  device.SetInt("PushDNDStart", hours.StartHour);
  device.SetInt("PushDNDEnd", hours.EndHour);
  device.SetInt("PushDND", hours.IsDND);
}

float PlayerPrefsSystem::OnGetSoundVolume(AudioMixerEnum group) const {
  return device.GetFloat(VolumeKeyOf(group));
}

void PlayerPrefsSystem::OnSetSoundVolume(AudioMixerEnum group, float decibels) {
  device.SetFloat(VolumeKeyOf(group), decibels);
}

int PlayerPrefsSystem::GetLastConnectServerNo() const {
  return device.GetInt("LastConnectServerNo");
}

void PlayerPrefsSystem::OnSetLastConnectServerNo(int serverNo) {
  device.SetInt("LastConnectServerNo", serverNo);
}

std::string PlayerPrefsSystem::GetDisplayName() const {
  return device.GetString("DisplayName");
}

void PlayerPrefsSystem::OnSetDisplayName(const std::string& nickname) {
  device.SetString("DisplayName", nickname);
}

}  // namespace Tovalen
