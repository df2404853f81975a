// A screen is known by the name that its own header gives it, and reached from anywhere:
//
//   extern Screen<GoodsUIManager> GoodsUIMgr;               // in GoodsUI.h
//   Screen<GoodsUIManager> GoodsUIMgr{"GoodsUI"};           // in GoodsUI.cpp
//
//   GoodsUIMgr->OnOpenUI();
//
// It is made from its layout file when it is first needed, and only shown and hidden afterwards. What the rest of the game
// has to know before that, it tells at the start of the game; the class may lack it:
//
//   static void OnGameStart() { AlarmManager::LightWhile(NewIconObjectEnum::MainIconPostBox, &IsSomethingToClaim); }
#pragma once

#include "common/ui/UIBase.h"
#include "common/ui/UIManager.h"
#include "engine/Action.h"

namespace Tovalen {

class AnyScreen {
 public:
  explicit AnyScreen(std::string_view layout);  // from now on the game has it
  AnyScreen(const AnyScreen&) = delete;
  AnyScreen& operator=(const AnyScreen&) = delete;

  static const std::vector<AnyScreen*>& All();  // by the names of their layouts
  static const AnyScreen* Of(std::string_view layout);  // none: nobody has it

  const std::string_view Layout;

  virtual void OnGameStart() const = 0;
  virtual void Make(Object& parent) const = 0;  // hidden, and ready to be opened
  virtual UIBase* Get() const = 0;  // none before it is made, and when the game has ended
  virtual void Open() const = 0;  // for tables that name screens
  virtual bool CanOpen() const = 0;  // by Open: its OnOpenUI() asks for nothing

  bool IsOpen() const { return Get() && Get()->IsOpen; }  // doesn't make it
  UIBase& Needed() const;  // made now if it wasn't; throws as long as the game has no screens
  void SetShown(bool isShown) const;  // together with another one, without its OnOpenUI()

 protected:
  ~AnyScreen();
};

template <class T>
class Screen : public AnyScreen {
 public:
  using AnyScreen::AnyScreen;

  void OnGameStart() const override {
    if constexpr (requires { T::OnGameStart(); }) T::OnGameStart();
  }
  void Make(Object& parent) const override {
    screen = LoadUI<T>(Layout, parent);
    screen->GetObject().SetActive(false);
    screen->OnInit();
  }

  T* Get() const override { return screen.Get(); }
  void Open() const override {
    if constexpr (requires(T & made) { made.OnOpenUI(); }) (**this).OnOpenUI();
  }
  bool CanOpen() const override {
    return requires(T & made) {
      made.OnOpenUI();
    };
  }
  explicit operator bool() const { return Get() || UIManager::HasScreens(); }  // it can be used
  T& operator*() const {
    if (T* made = Get()) return *made;
    return static_cast<T&>(Needed());
  }
  T* operator->() const { return &**this; }

 private:
  mutable Ref<T> screen;
};

}  // namespace Tovalen
