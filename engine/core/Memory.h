#pragma once

namespace engine {

// For the first line of a program: the memory that it takes from now on comes in pages of 2 MB where the system has
// them, and is kept for the next use. A game takes and fills tens of megabytes with each screen, and a fault for each
// page of 4 kB costs more than the filling.
void TakeLargePages();

}  // namespace engine
