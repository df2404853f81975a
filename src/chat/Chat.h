// The conversation by the fire, one for all players of a game server. It begins when the player first opens it, and goes on
// while its screen is closed.
//
//   TheBackEndChatSystem& chat = *TheBackEndManager::GetInstance().ChatSys;
//   co_await chat.OnChatConnect();
//   if (chat.IsConnected()) Show(chat.Rows());
#pragma once

#include "data/records/SocialRecords.h"
#include "engine/Action.h"
#include "engine/loop/Routine.h"
#include "engine/scene/Singleton.h"

namespace Tovalen {

struct ChatMessage;
struct ChatMessagePayload;

// Signs the player in, with a secret that his account keeps for all his devices.
class TheBackEndStartSystem {
 public:
  Routine OnFirstInit();

  bool IsFail = true;  // the last try, or there was none
};

class TheBackEndChatSystem {
 public:
  static constexpr double CHANNEL_JOIN_TIMEOUT_SECONDS = 15;
  static constexpr std::string_view SystemId = "SystemMessage";  // who speaks for the game

  Routine OnChatConnect();  // signs in and joins; gives up after that time, and the next call tries anew
  bool IsConnected() const;  // to the channel of this server, in the player's language
  void OnDisconnect();
  void OnTakeMessages();  // each frame

  // A message, or "/code" and the code of a coupon. False: it wasn't sent, and the player knows why. The service may still
  // refuse a message that was sent; the player is told that, too.
  bool OnPublish(const std::string& typed, const Action& onRefused);
  double WaitShare() const;  // of the pause after a message: 1 right after it, 0 when the next one may go

  const std::vector<ChatRowData>& Rows() const { return rows; }  // the latest, in the order in which they came
  void OnHide(std::string_view chatId);  // all that he has said
  Event RowsChanged;

  static std::string GetDefaultChannelGroup();
  static std::string GetRankColor(int stageRanking);

 private:
  Routine Join();
  static Routine Send(ChatMessagePayload payload, Action onRefused);
  void Add(const ChatMessage& message);
  void AddIntro();

  std::vector<ChatRowData> rows;
  Routine joining;
  std::string channelGroup, language;  // of the channel that was joined
  double waitEnd = 0;  // real time
};

class TheBackEndManager : public Singleton<TheBackEndManager> {
 public:
  TheBackEndManager();
  void OnFrame() override { ChatSys->OnTakeMessages(); }

  const std::unique_ptr<TheBackEndStartSystem> StartSys;
  const std::unique_ptr<TheBackEndChatSystem> ChatSys;
};

// Whom the player doesn't want to hear. It stays on the device.
struct ServerChatBanSystem {
  static bool IsBanChatId(std::string_view chatId);
  static std::string GetBanDisplayNameOrEmpty(std::string_view chatId);  // what he was called when he was blocked
  static const std::vector<std::string>& GetBanList();  // the ids
  static void OnSetBan(const std::string& chatId, const std::string& nickname);
  static void OnRemoveBan(const std::string& chatId);
};

}  // namespace Tovalen
