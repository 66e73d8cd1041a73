#pragma once

// The longest frame and the growth of memory while a large file downloads and a package unpacks.
void measureUpdate();
