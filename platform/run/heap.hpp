// The program's memory, made quick to take. To be called first in main().
#pragma once

void PrepareHeap();
