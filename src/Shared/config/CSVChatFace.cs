namespace Shared;

/// <summary>The faces that chat messages can hold.</summary>
[Table]
public sealed partial class CSVChatFace
{
    public sealed partial class Item
    {
        public int id;
        /// <summary>The characters that stand for the face in a message.</summary>
        public string StrIndex;
        public string strPath;
        /// <summary>Blanks that keep room for the picture.</summary>
        public int iOffset;
    }
}
