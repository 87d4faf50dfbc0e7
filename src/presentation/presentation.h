#pragma once

/// Makes the elements of docs/pictures_and_sounds.md known to layouts, and lets controls click.
void RegisterPresentation();
