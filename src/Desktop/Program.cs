using Emberhold.Engine;
using Emberhold.Engine.Desktop;

return GameWindow.Open(new("Emberhold"), _ => Navigator.Main.LoadScreenAsync("Screens/gallery").Forget());
