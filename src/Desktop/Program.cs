using Emberhold.Engine;
using Emberhold.Engine.Desktop;

return GameWindow.Open(new("Emberhold"), () => Navigator.Main.LoadScreenAsync("Screens/gallery").Forget());
