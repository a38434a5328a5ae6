// The program's memory, made quick to take.
#pragma once

void PrepareHeap();  // to be called first in main()
void TidyHeap();     // between levels: gives back to the system what lies unused
