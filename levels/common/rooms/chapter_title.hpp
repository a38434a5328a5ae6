// A chapter's name, on black, before anything of the chapter is seen.
#pragma once
#include "platform/time/act.hpp"

Act ShowChapterTitle();  // what follows comes out of the black
