// Requests to the services, and how they end.
//
//   const Call<std::string> call = Services::Get().Player.GetUserData("UserInfoData");
//   co_await call;
//   if (call.Answer().IsFound()) Read(call.Answer().Value);
//
// A call always ends: with what was asked for, with the answer that there is none, with an error, or by its time limit.
// The answer comes at the start of a later frame, never inside the request, which is copied. A request goes on when its
// handle is dropped.
#pragma once

#include "engine/loop/Routine.h"

namespace Tovalen {

struct ServiceError {
  // The codes that the game acts on.
  static constexpr int ConnectionError = 2;
  static constexpr int InvalidParams = 1000;
  static constexpr int AccountBanned = 1002;
  static constexpr int CouponCodeNotFound = 1016;
  static constexpr int NameNotAvailable = 1058;
  static constexpr int ServiceUnavailable = 1123;
  static constexpr int DownstreamServiceUnavailable = 1127;
  static constexpr int CouponCodeAlreadyRedeemed = 1226;
  static constexpr int DataUpdateRateExceeded = 1287;
  static constexpr int RequiresRecentLogin = 17014;
  static constexpr int UserMismatch = 17024;
  static constexpr int CredentialAlreadyInUse = 17025;

  int Code = 0;
  std::string Name;  // of the code: "AccountBanned"
  std::string Message;
  std::string Report;  // all of it in one line, for the log

  static ServiceError Of(int code, std::string message);
};

enum class CallEnd { None, Found, Absent, Failed, TimedOut };

// How a call ended. None means: not yet.
struct Outcome {
  CallEnd End = CallEnd::None;
  ServiceError Error;  // of a call that failed or timed out; the latter counts as a ConnectionError

  bool IsFound() const { return End == CallEnd::Found; }
  bool IsAbsent() const { return End == CallEnd::Absent; }
  bool IsError() const { return End == CallEnd::Failed || End == CallEnd::TimedOut; }
  bool IsTimedOut() const { return End == CallEnd::TimedOut; }
};

template <class T>
struct Answer : Outcome {
  T Value{};  // only filled when it was found
};

// The value of a call that only tells that something was done.
struct Done {};

constexpr double DefaultCallSeconds = 60;  // of real time

double DeadlineIn(double seconds);
bool EndInTime(Outcome& outcome, double deadline);  // whether the call has ended; ends it when its time is over

// The handle of a request. Its copies stand for the same one; a handle without a request is done and has no answer.
template <class T>
class Call {
 public:
  Call() = default;

  bool IsDone() const { return !state || EndInTime(state->Answer, state->Deadline); }

  const Tovalen::Answer<T>& Answer() const {
    static const Tovalen::Answer<T> none;
    if (!state) return none;
    IsDone();
    return state->Answer;
  }

  // `co_await call;` waits for the end, and gives the answer to who wants it at once.
  struct Wait : Until {
    Call Awaited;
    Tovalen::Answer<T> await_resume() const { return Awaited.Answer(); }
  };
  Wait operator co_await() const {
    return {std::function<bool()>([call = *this] { return call.IsDone(); }), *this};
  }

  // For the services: a new request, and its end. Whatever comes after the end is dropped.
  static Call Begin(double seconds = DefaultCallSeconds) {
    Call call;
    call.state = std::make_shared<State>(Tovalen::Answer<T>(), DeadlineIn(seconds));
    return call;
  }
  void End(Tovalen::Answer<T> answer) const {
    if (!IsDone()) state->Answer = std::move(answer);
  }

 private:
  struct State {
    State(Tovalen::Answer<T> answer, double deadline) : Answer(std::move(answer)), Deadline(deadline) {}
    Tovalen::Answer<T> Answer;
    double Deadline;
  };
  std::shared_ptr<State> state;
};

}  // namespace Tovalen
