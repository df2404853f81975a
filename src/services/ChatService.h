// What players say to each other: open channels, several to a group. A game server has a group of its own.
#pragma once

#include "engine/DateTime.h"
#include "engine/data/Record.h"
#include "services/Call.h"

namespace Tovalen {

// A message as it is sent, and what it tells of its sender.
struct ChatMessagePayload {
  std::string Nickname;
  std::string Message;
  std::string ChatID;  // of the account that sent it; blank: the operators speak
  std::string SkinItemKey;
  std::string WeaponItemKey;
  int StageRanking = 0;
  FIELDS(ChatMessagePayload, Nickname, Message, ChatID, SkinItemKey, WeaponItemKey, StageRanking)
};

struct ChatMessage {
  uint64_t Index = 0;  // no two have the same
  DateTime Time;
  ChatMessagePayload Payload;
};

class ChatService {
 public:
  // Why a message is refused, besides ServiceError::InvalidParams.
  static constexpr int ChatBan = 5;  // the error's message is the time until which nobody hears the player
  static constexpr int MessageTooLong = 7;

  static constexpr size_t LongestPayload = 1000;  // bytes of its JSON; the game itself sends less

  virtual ~ChatService() = default;

  // The secret that comes first for an account is the one that opens it for good.
  virtual Call<Done> SignIn(std::string_view playFabId, std::string_view secret) = 0;

  // What is said there comes from now on, beginning with the latest messages; first in the language, "ko-KR".
  virtual Call<Done> JoinChannel(std::string_view group, std::string_view name, std::string_view language) = 0;
  virtual bool IsJoined() const = 0;  // false again when the connection is lost
  virtual void Leave() = 0;

  // The service sets ChatID and Nickname from the account: nobody speaks as somebody else.
  virtual Call<Done> Send(const ChatMessagePayload& payload) = 0;
  virtual std::vector<ChatMessage>
  TakeMessages() = 0;  // those that have come since the last time, also the player's own
};

}  // namespace Tovalen
