// Moves a scroll view so that something in it comes into sight.
#pragma once

namespace Tovalen {

class Object;
class ScrollView;

namespace GetScrollRect {

// `align` says where the target comes to stand: 1 at the top, 0.5 in the middle, 0 at the bottom. The view goes no
// further than its ends, and stays where it is when all of it is in sight. Gives the view's new position.
float OnSetVerticalScrollToTarget(ScrollView& view, Object& target, float align);
float ScrollToBeTop(ScrollView& view, Object& target);
float ScrollToCentering(ScrollView& view, Object& target);

// The same across: 0 at the left end, 1 at the right one.
float OnSetHorizontalScrollToTarget(ScrollView& view, Object& target, float align);

}  // namespace GetScrollRect

}  // namespace Tovalen
