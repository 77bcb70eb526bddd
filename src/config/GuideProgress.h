#pragma once

// A place in the guided beginning: a group of steps and a step in it. 0, 0 is none.
struct GuideProgress {
  int guideGroup = 0;
  int stepId = 0;
};
