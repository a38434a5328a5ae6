// Inside the engine: the end of a level's modules.
#pragma once

void EndModules();
