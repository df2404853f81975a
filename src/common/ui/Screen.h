// A screen is known by the name that its own header gives it, and reached from anywhere:
//
//   extern Screen<GoodsUIManager> GoodsUIMgr;               // in GoodsUI.h
//   Screen<GoodsUIManager> GoodsUIMgr{"GoodsUI"};           // in GoodsUI.cpp
//
//   GoodsUIMgr->OnOpenUI();
//
// It is made once from its layout file, as the game starts, and only shown and hidden afterwards.
#pragma once

#include "common/ui/UIBase.h"
#include "engine/Action.h"

namespace Tovalen {

class AnyScreen {
 public:
  explicit AnyScreen(std::string_view layout);  // from now on the game has it
  AnyScreen(const AnyScreen&) = delete;
  AnyScreen& operator=(const AnyScreen&) = delete;

  static const std::vector<AnyScreen*>& All();  // by the names of their layouts

  const std::string_view Layout;

  virtual void Make(Object& parent) = 0;  // hidden, and ready to be opened
  virtual UIBase* Get() const = 0;  // none before it is made, and when the game has ended
  virtual void Open() const = 0;  // by its OnOpenUI(), for tables that name screens

 protected:
  ~AnyScreen();
  [[noreturn]] void TellMissing() const;
};

template <class T>
class Screen final : public AnyScreen {
 public:
  using AnyScreen::AnyScreen;

  void Make(Object& parent) override {
    screen = LoadUI<T>(Layout, parent);
    screen->GetObject().SetActive(false);
    screen->OnInit();
  }

  T* Get() const override { return screen.Get(); }
  void Open() const override {
    if constexpr (requires(T & made) { made.OnOpenUI(); }) (**this).OnOpenUI();
  }
  explicit operator bool() const { return Get() != nullptr; }
  T& operator*() const {
    if (T* made = Get()) return *made;
    TellMissing();
  }
  T* operator->() const { return &**this; }

 private:
  Ref<T> screen;
};

}  // namespace Tovalen
